import { type Node, setCookie, storage } from "@engine";
import type { AnnouncementPopupUI } from "@generated/ui/controls/alerts/AnnouncementPopupUI.ts";
import type { LabelAlertUI } from "@generated/ui/controls/alerts/LabelAlertUI.ts";
import type { ChannelViewUI } from "@generated/ui/login/ChannelViewUI.ts";
import type { LoginAccountViewUI } from "@generated/ui/login/LoginAccountViewUI.ts";
import { practice } from "@practice/controls.ts";
import { beforeAll, expect, test, vi } from "vitest";

// Plays as a person does: whole pages of the game, touched where they can be touched.

const seen = (found: () => unknown, what = String(found)) =>
  vi.waitFor(() => found() || Promise.reject(new Error(`Waited in vain for ${what}`)), { timeout: 60_000 });

/** The game in a page of its own, which shares what this device remembers with the others. */
async function openPage() {
  const frame = document.createElement("iframe");
  frame.style.cssText = "position:fixed;inset:0;width:640px;height:1136px;border:0";
  document.body.append(frame);
  const inside = frame.contentWindow as unknown as typeof globalThis;
  // A page that is written has the address of its writer, and with it his practice server. The test runner has its hand
  // in every dynamic import.
  inside.document.write(`<!doctype html><body style="margin:0">
    <script>__vitest_browser_runner__ = parent.__vitest_browser_runner__</script>
    <script type="module" src="/src/index.ts"></script>`);
  inside.document.close();
  // The modules of that page, not of this one.
  const part = (path: string) => inside.eval(`import("/src/${path}")`);
  const { hit, stage } = (await part("engine/index.ts")) as typeof import("@engine");
  const { ModuleManager } = (await part(
    "com/manager/ModuleManager.ts",
  )) as typeof import("@com/manager/ModuleManager.ts");
  const { LayerManager } = (await part("com/manager/LayerManager.ts")) as typeof import("@com/manager/LayerManager.ts");
  const { DataManager } = (await part("com/data/DataManager.ts")) as typeof import("@com/data/DataManager.ts");
  const view = (module: "Login" | "CreateCharacter" | "HangupThree") => ModuleManager.getViewByName(module);
  await seen(() => view("Login")?.onStage);

  const page = {
    login: ModuleManager.getViewByName("Login")!,
    creation: () => ModuleManager.getViewByName("CreateCharacter")!,
    player: DataManager.userValue,
    shows: (module: Parameters<typeof view>[0]) => seen(() => view(module)?.onStage),

    /** The newest popup of a name, once it stands. */
    async popup<T extends Node>(name: string): Promise<T> {
      const newest = () =>
        [...page.login.children, ...LayerManager.modal!.children].findLast((it) => it.name.startsWith(name));
      await seen(() => newest()?.scaleX === 1 && newest()?.alpha === 1, name);
      return newest() as T;
    },

    /** Waits for a short notice. */
    told: (text: string) =>
      seen(() => LayerManager.modal!.children.some((it) => (it as LabelAlertUI).TxtLabel?.text === text), text),

    /** Touches a node once nothing lies over it, as a popup does while it closes. */
    async tap(node: Node): Promise<void> {
      const middle = () => node.localToGlobal(node.width / 2, node.height / 2);
      await seen(() => {
        const { x, y } = middle();
        const top = node.onStage && node.visible && hit(stage, x, y);
        return top && (node.contains(top) || top.contains(node));
      }, node.name);
      const { x, y } = middle();
      page.tapAt(x, y);
    },
    tapAt(x: number, y: number): void {
      stage.input.press(x, y);
      stage.input.release(x, y);
    },
    /** Touches beside a popup. */
    async dismiss(popup: Node): Promise<void> {
      page.tapAt(320, 1120);
      await seen(() => !popup.onStage);
    },
    close: () => frame.remove(),
  };
  return page;
}

beforeAll(async () => {
  await practice.reset();
  for (const key of ["username", "udid", "nearChannel", "notice"]) storage.remove(key);
  setCookie("nearChannel", "", 0);
});

test("a new player registers, and comes back with one tap, until another device takes over", async () => {
  const first = await openPage();
  // The announcement shows only once.
  await first.dismiss(await first.popup("AnnouncementPopup"));

  // A closed server says so, and lets nobody in.
  await first.tap(first.login.ChannelButton);
  const servers = await first.popup<ChannelViewUI>("ChannelView");
  await first.tap(servers.BigServerList.cells[0]!);
  await first.tap(servers.ServerList.cells[3]!);
  await seen(() => !servers.onStage);
  const board = await first.popup<AnnouncementPopupUI>("AnnouncementPopup");
  expect([first.login.SelectChannel.text, board.Title.text]).toEqual(["长坂坡", "停服维护中"]);
  await first.dismiss(board);
  await first.tap(first.login.EnterButton);
  await first.dismiss(await first.popup("AnnouncementPopup"));
  expect(first.login.isClick).toBe(true);

  await first.tap(first.login.ChannelButton);
  await first.popup("ChannelView");
  await first.tap(servers.BigServerList.cells[0]!);
  await first.tap(servers.ServerList.cells[0]!);
  await seen(() => !servers.onStage);
  expect(first.login.SelectChannel.text).toBe("桃园结义");

  await first.tap(first.login.AccountButton);
  const account = await first.popup<LoginAccountViewUI>("LoginAccountView");
  await first.tap(account.BtnRegister);
  Object.assign(account.AccountInput, { text: "liubei" });
  Object.assign(account.PasswordInput, { text: "taoyuan&3" });
  Object.assign(account.ConfirmPasswordInput, { text: "taoyuan" });
  await first.tap(account.BtnConfirm);
  await first.told("两次输入的密码不一致");
  Object.assign(account.ConfirmPasswordInput, { text: "taoyuan&3" });
  await first.tap(account.BtnConfirm);

  await first.shows("CreateCharacter");
  // A popup that closes still takes the taps that hit it.
  await seen(() => !account.onStage);
  const creation = first.creation();
  while (creation.PlotFrame.visible) await first.tap(creation.PlotFrame);
  await first.tap(creation.GrilFrame);
  creation.InputNickname.text = "管理员";
  await first.tap(creation.BtnConfirm);
  await first.told("名字中有不能使用的字");
  creation.InputNickname.text = "花木兰";
  await first.tap(creation.BtnConfirm);
  await seen(() => creation.PlotFrame.visible);
  while (creation.PlotFrame.visible) await first.tap(creation.PlotFrame);
  await first.tap(creation.Select3);
  await first.tap(creation.BtnCreate);
  await first.shows("HangupThree");
  expect(first.player).toMatchObject({ nickname: "花木兰", sex: 2 });
  first.close();

  const second = await openPage();
  expect(second.login.SelectChannel.text).toBe("桃园结义");
  await second.tap(second.login.EnterButton);
  await second.shows("HangupThree");
  expect(second.player.nickname).toBe("花木兰");

  storage.set("udid", "another device");
  const third = await openPage();
  await third.tap(third.login.AccountButton);
  const login = await third.popup<LoginAccountViewUI>("LoginAccountView");
  await seen(() => login.PasswordInput.text === "taoyuan&3");
  login.PasswordInput.text = "forgotten";
  await third.tap(login.BtnConfirm);
  await third.told("账号或密码错误");
  await third.tap(third.login.EnterButton);
  await third.shows("HangupThree");
  await second.told("您的账号已在其他设备上登录");
}, 300_000);

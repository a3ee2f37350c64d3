// Parts of names, from which new players are offered one.
import { anyOf } from "@com/utils/lists.ts";

/**
 * Entries are parted by exactly one space; a doubled one would yield an empty surname.
 */
export const surnames =
  "赵 钱 孙 李 周 吴 郑 王 冯 陈 卫 蒋 沈 韩 杨 秦 许 何 吕 张 孔 曹 严 华 魏 陶 姜 谢 苏 潘 葛 范 彭 鲁 马 方 袁 柳 唐 薛 贺 罗 安 常 傅 齐 康 顾 孟 黄 穆 萧 尹 姚 汪 毛 狄 宋 庞 熊 纪 舒 屈 项 祝 董 梁 杜 阮 蓝 季 贾 江 郭 梅 林 钟 徐 邱 高 夏 蔡 田 樊 胡 凌 霍 万 卢 莫 诸葛 司马 欧阳 夏侯 上官 东方 皇甫 公孙 慕容 令狐 端木 百里 南宫".split(
    " ",
  );

/**
 * All have two characters, so full names run to three, or four after surnames like 诸葛.
 */
export const givenNames =
  "子龙 云长 翼德 孟起 汉升 伯言 公瑾 仲谋 奉孝 文远 元直 士元 孔明 玄德 孟德 伯符 子敬 子义 兴霸 公明 妙才 元让 文若 仲达 伯约 幼常 季常 文长 天行 无双 长风 破军 惊鸿 青云 逐月 凌霄 千军 望舒 清扬 若水 听雪 飞羽 临川 怀瑾 知秋 映雪 红玉 飞燕 如烟 素心 灵犀 采薇 明月 紫烟 云裳 霜华 子衿 书瑶 锦瑟 星河 墨白 寒江 鹤鸣 鸣镝 定远 安澜 靖边 怀远 承平 啸林 横野 踏雪".split(
    " ",
  );

/**
 * Joined without a space, surname first: 赵 and 子龙 give 赵子龙.
 */
export const randomName = (): string => anyOf(surnames) + anyOf(givenNames);

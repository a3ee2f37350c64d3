/**
 * Popups that are called before they are built, with their arguments. Once a popup exists its own `onShow` counts and
 * its line here can go.
 */
export interface PendingPopups {
  GuideListPopup: [];
}

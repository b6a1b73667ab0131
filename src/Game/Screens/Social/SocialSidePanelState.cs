namespace Korvu.Game.Screens.Social;

/// <summary>Whom the side panel is open for.</summary>
public enum SocialSidePanelState { None = 0, Friends = 1, Recents = 2, Blocked = 3 }

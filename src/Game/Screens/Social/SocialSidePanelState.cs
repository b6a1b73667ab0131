namespace Korvu.Game.Screens.Social;

/// <summary>The list from which the side panel was opened.</summary>
public enum SocialSidePanelState { None = 0, Friends = 1, Recents = 2, Blocked = 3 }

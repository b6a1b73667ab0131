namespace Korvu.Game.Screens.Social;

/// <summary>The list to which the player in the side panel belongs.</summary>
public enum SocialSidePanelState { None = 0, Friends = 1, Recents = 2, Blocked = 3 }

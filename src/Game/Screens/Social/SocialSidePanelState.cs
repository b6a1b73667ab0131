namespace Korvu.Game.Screens.Social;

/// <summary>The list in which the player has selected somebody.</summary>
public enum SocialSidePanelState { None = 0, Friends = 1, Recents = 2, Blocked = 3 }

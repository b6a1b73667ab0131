namespace Korvu.Records.Backend;

/// <summary>FriendSync means that the player's list of friends has changed.</summary>
public enum NotificationType : byte { Unknown = 0, FriendSync = 1, Challenge = 2 }

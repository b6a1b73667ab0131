namespace Korvu.Records.Backend;

/// <summary>Why a notification was sent. FriendSync means that the player's list of friends has changed.</summary>
public enum NotificationType : byte { Unknown = 0, FriendSync = 1, Challenge = 2 }

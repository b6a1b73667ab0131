namespace Korvu.Records.Backend;

/// <summary>Why a notification was sent.</summary>
public enum NotificationType : byte { Unknown = 0, FriendSync = 1, Challenge = 2 }

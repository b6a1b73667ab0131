namespace Quorvell;

/// <summary>
/// Operating systems. The numbers are stored, so new ones must be added at the end. Currently unused: only
/// <see cref="PlatformFlags"/> uses them.
/// </summary>
public enum RuntimePlatform { Linux = 0, Windows = 1, MacOS = 2, Android = 3, IOS = 4 }

namespace Quorvell;

/// <summary>
/// What a program can run on. The numbers are stored: new ones go to the end.
/// Idle: only <see cref="PlatformFlags"/> names platforms.
/// </summary>
public enum RuntimePlatform { Linux = 0, Windows = 1, MacOS = 2, Android = 3, IOS = 4 }

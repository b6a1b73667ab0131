namespace Quorvell;

/// <summary>Currently unused.</summary>
public enum RuntimePlatform { Linux = 0, Windows = 1, MacOS = 2, Android = 3, IOS = 4 }

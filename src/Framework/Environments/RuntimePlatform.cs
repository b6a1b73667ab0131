namespace Quorvell;

/// <summary>The platforms in <see cref="PlatformFlags"/>, which is currently unused.</summary>
public enum RuntimePlatform { Linux = 0, Windows = 1, MacOS = 2, Android = 3, IOS = 4 }

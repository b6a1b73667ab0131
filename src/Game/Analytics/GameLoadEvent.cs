namespace Korvu.Analytics.Events;

/// <summary>How many seconds a part of the program took to load, and whether it succeeded.</summary>
public readonly record struct GameLoadEvent(string GameLoadName, string GameLoadStatus, float GameLoadTime);

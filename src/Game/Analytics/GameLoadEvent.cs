namespace Korvu.Analytics.Events;

/// <param name="GameLoadTime">In seconds.</param>
public readonly record struct GameLoadEvent(string GameLoadName, string GameLoadStatus, float GameLoadTime);

namespace Korvu.Records.Backend;

/// <summary>The kind of a match.</summary>
public enum GameModeType { Uninitialised = -1, Practice = 0, Unranked = 1, Ranked = 2, Private = 3 }

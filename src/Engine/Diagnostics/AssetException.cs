namespace Korvu.Engine.Diagnostics;

/// <summary>Ends the game, because one of its files is missing or damaged.</summary>
public sealed class AssetException(string path, string problem)
    : FileNotFoundException($"The game's file '{path}' {problem}. Please install the game again.", path);

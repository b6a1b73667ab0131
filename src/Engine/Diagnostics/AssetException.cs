namespace Korvu.Engine.Diagnostics;

/// <summary>
/// A file of the game is missing or damaged. Unlike other exceptions in components, this one is not caught: the game
/// ends with a message that names the file.
/// </summary>
public sealed class AssetException(string file, string problem)
    : FileNotFoundException($"The game's file '{file}' {problem}. Please install the game again.", file);

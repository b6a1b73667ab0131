namespace Korvu.Engine.Diagnostics;

/// <summary>
/// A file of the game is missing or damaged. This exception ends the game with a message that names the file.
/// </summary>
public sealed class AssetException(string file, string problem)
    : FileNotFoundException($"The game's file '{file}' {problem}. Please install the game again.", file);

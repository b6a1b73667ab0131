namespace Korvu.Engine.Diagnostics;

/// <summary>
/// A file that ships with the game is missing or damaged. Nothing catches this on the way, as other errors of a
/// component: the game ends with the message, which names the file.
/// </summary>
public sealed class AssetException(string file, string trouble)
    : FileNotFoundException($"The game's file '{file}' {trouble}. Please install the game again.", file);

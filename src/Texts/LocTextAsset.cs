namespace Korvu.Texts;

/// <summary>A file with a table of texts.</summary>
public record LocTextAsset(string name, string text);

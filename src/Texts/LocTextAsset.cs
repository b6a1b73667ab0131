namespace Korvu.Texts;

/// <summary>A string table as it was read from disk.</summary>
public record LocTextAsset(string name, string text);

namespace Korvu.Texts;

/// <summary>The content of a string table file.</summary>
public record LocTextAsset(string name, string text);

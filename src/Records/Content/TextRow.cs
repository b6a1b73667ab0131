namespace Korvu.Records.Content;

/// <summary>One text in all languages, in the order of <see cref="LocLanguages"/>.</summary>
public record TextRow(string Id, string[] Translations);

namespace Korvu.Records.Content;

/// <summary>A row and the line that it stands on.</summary>
public readonly record struct Row<T>(int Line, T Value);

namespace Korvu.Records.Content;

/// <summary>A row and its position.</summary>
public readonly record struct Row<T>(FileLine At, T Value);

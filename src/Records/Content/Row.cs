namespace Korvu.Records.Content;

/// <summary>A row and where it stands.</summary>
public readonly record struct Row<T>(Place At, T Value);

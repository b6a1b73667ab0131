namespace Korvu.Records.Content;

/// <summary>A row of a table and its line in the file.</summary>
public readonly record struct RowWithLineNumber<T>(FileLine FileLine, T Value);

namespace Korvu.Records.Content;

/// <summary>A line of a content file, or the whole file.</summary>
public readonly record struct FileLine(string File, int Line = 0)
{
    public override string ToString() => Line > 0 ? $"{File}:{Line}" : File;
}

namespace Korvu.Records.Content;

/// <summary>A line of a content file, or the whole file if the line is 0.</summary>
public readonly record struct FileLine(string File, int Line = 0)
{
    public override string ToString() => Line > 0 ? $"{File}:{Line}" : File;
}

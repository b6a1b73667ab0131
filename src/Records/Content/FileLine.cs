namespace Korvu.Records.Content;

/// <summary>A line of a content file, or the whole file if the line number is 0.</summary>
public readonly record struct FileLine(string FileName, int LineNumber = 0)
{
    public override string ToString() => LineNumber > 0 ? $"{FileName}:{LineNumber}" : FileName;
}

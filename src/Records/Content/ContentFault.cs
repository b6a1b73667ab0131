namespace Korvu.Records.Content;

/// <summary>Something wrong in a content file, for the person who can mend it.</summary>
public record ContentFault(string File, int Line, string Reason)
{
    public override string ToString() => Line > 0 ? $"{File}:{Line}: {Reason}" : $"{File}: {Reason}";
}

namespace Korvu.Records.Content;

/// <summary>An error in a content file. The text is for designers.</summary>
public record ContentFault(FileLine At, string Reason)
{
    public override string ToString() => $"{At}: {Reason}";
}

namespace Korvu.Records.Content;

/// <summary>An error in a content file, with an explanation for designers.</summary>
public record ContentFault(FileLine FileLine, string Reason)
{
    public override string ToString() => $"{FileLine}: {Reason}";
}

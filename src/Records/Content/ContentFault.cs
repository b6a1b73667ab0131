namespace Korvu.Records.Content;

/// <summary>Something wrong in a content file, for the person who can mend it.</summary>
public record ContentFault(Place At, string Reason)
{
    public override string ToString() => $"{At}: {Reason}";
}

/*
 * Joins a reason to its place and prints them as "tables/Cards.json:12: reason".
 */
namespace Korvu.Records.Content;

public record ContentFault(FileLine FileLine, string Reason)
{
    public override string ToString() => $"{FileLine}: {Reason}";
}

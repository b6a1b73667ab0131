/*
 * Hashes the characters at even and odd positions separately and combines both, so a name gives
 * the same id in every run.
 */
namespace Korvu.Records;

/// <summary>Computes the ids of texts from their names.</summary>
public static class LocHash
{
    public const string EmptyTextName = "Empty_Loc_String";

    public static int GetId(string name)
    {
        // The empty text has the fixed id 0 instead of its hash.
        if (name == EmptyTextName)
            return 0;
        uint evenHash = 5381, oddHash = 5381;
        for (var i = 0; i < name.Length && name[i] != 0; i += 2)
        {
            evenHash = (evenHash * 33) ^ name[i];
            // A null character ends the name just as its real end does.
            if (i + 1 == name.Length || name[i + 1] == 0)
                break;
            oddHash = (oddHash * 33) ^ name[i + 1];
        }
        return unchecked((int)(evenHash + oddHash * 1566083941));
    }
}

namespace Korvu.Records;

/// <summary>
/// Converts the name of a text to its id. The build and the running game both do this, and must get the same ids.
/// </summary>
public static class LocHash
{
    /// <summary>The name of the empty text, whose id is 0 by definition.</summary>
    public const string EmptyName = "Empty_Loc_String";

    public static int GetId(string name)
    {
        if (name == EmptyName)
            return 0;
        uint evenHash = 5381, oddHash = 5381;
        for (var i = 0; i < name.Length && name[i] != 0; i += 2)
        {
            evenHash = (evenHash * 33) ^ name[i];
            if (i + 1 == name.Length || name[i + 1] == 0)
                break;
            oddHash = (oddHash * 33) ^ name[i + 1];
        }
        return unchecked((int)(evenHash + oddHash * 1566083941));
    }
}

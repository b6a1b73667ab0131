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
        uint even = 5381, odd = 5381;
        for (var i = 0; i < name.Length && name[i] != 0; i += 2)
        {
            even = (even * 33) ^ name[i];
            if (i + 1 == name.Length || name[i + 1] == 0)
                break;
            odd = (odd * 33) ^ name[i + 1];
        }
        return unchecked((int)(even + odd * 1566083941));
    }
}

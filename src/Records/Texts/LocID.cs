namespace Korvu.Records.Texts;

/// <summary>The key of a text: a hash of its name. 0 is the empty text.</summary>
public class LocID
{
    /// <summary>The name of the empty text, whose id is 0 by definition.</summary>
    public const string EmptyName = "Empty_Loc_String";

    public int locId;

    public LocID() { }

    public LocID(int id) => locId = id;

    public LocID(string name) => locId = Hash(name);

    public static implicit operator LocID(int id) => new(id);

    public static implicit operator LocID(string name) => new(name);

    public static implicit operator int(LocID? id)
    {
        if (id is not null)
            return id.locId;
        LocalisationOverrides.Debug.LogError("LocID is unassigned. Defaulting to Empty_Loc_String.");
        return 0;
    }

    /// <summary>Names are hashed at run time and when constants are generated, so this must never change.</summary>
    public static int Hash(string name)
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

/*
 * Lets numbers, names and LocStruct values be used interchangeably as the id of a text; a name is
 * hashed by LocHash, so it equals the generated constant of that name.
 */
namespace Korvu.Texts;

/// <summary>The id of a text. 0 stands for an empty text.</summary>
public class LocID
{
    public int locId;

    public LocID() { }

    public LocID(int id) => locId = id;

    public LocID(string name) => locId = LocHash.GetId(name);

    public static implicit operator LocID(int id) => new(id);

    public static implicit operator LocID(string name) => new(name);

    public static implicit operator LocID(LocStruct text) => new(text.locId);

    /// <summary>
    /// A null id is logged and becomes 0, the empty text, instead of throwing.
    /// </summary>
    public static implicit operator int(LocID? id)
    {
        if (id is not null)
            return id.locId;
        LocalisationOverrides.Debug.LogError("LocID is unassigned. Defaulting to Empty_Loc_String.");
        return 0;
    }
}

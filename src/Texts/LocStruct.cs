/*
 * Bundles what LocManager needs to build one displayed text. The constructors and conversions let
 * a caller give only the parts it has. Parts left out are null, except that the constructors
 * without an id parameter use a new LocID. Copies of the struct share the same arrays.
 */
using System.Numerics;

namespace Korvu.Texts;

/// <summary>The id of a text, the values for its placeholders, and the colours for its highlighted parts.</summary>
public struct LocStruct(LocID? id, LocSubstring[]? substrings, Vector4[]? colours)
{
    public LocID? locId = id;
    public LocSubstring[]? locSubstrings = substrings;
    public Vector4[]? highlightedTextColours = colours;

    public LocStruct(LocID? id) : this(id, null, null) { }

    public LocStruct(LocSubstring[]? substrings) : this(new LocID(), substrings, null) { }

    public LocStruct(Vector4[]? colours) : this(new LocID(), null, colours) { }

    public LocStruct(LocID? id, LocSubstring[]? substrings) : this(id, substrings, null) { }

    public LocStruct(LocID? id, Vector4[]? colours) : this(id, null, colours) { }

    public LocStruct(LocSubstring[]? substrings, Vector4[]? colours) : this(new LocID(), substrings, colours) { }

    public static implicit operator LocStruct(LocID? id) => new(id);

    public static implicit operator LocStruct(int id) => new(new LocID(id));

    /// <summary>
    /// The string is the name of a text, not words to display.
    /// </summary>
    public static implicit operator LocStruct(string name) => new(new LocID(name));
}

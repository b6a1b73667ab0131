namespace Korvu.Engine.Text;

/// <summary>What happens to text that does not fit its rectangle.</summary>
public enum TextOverflow
{
    /// <summary>It continues beyond the edge.</summary>
    Overflow,

    /// <summary>It ends with three dots.</summary>
    Ellipsis,

    /// <summary>It ends with the last character that fits.</summary>
    Truncate,
}

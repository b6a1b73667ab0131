namespace Korvu.Engine.Text;

/// <summary>What becomes of text that does not fit its rectangle.</summary>
public enum TextOverflow
{
    /// <summary>It runs on beyond the edge.</summary>
    Overflow,

    /// <summary>It ends with three dots.</summary>
    Ellipsis,

    /// <summary>It ends with the last sign that fits.</summary>
    Truncate,
}

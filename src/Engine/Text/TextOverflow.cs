namespace Korvu.Engine.Text;

/// <summary>What happens to text that does not fit its rectangle.</summary>
public enum TextOverflow
{
    /// <summary>The text continues beyond the edge.</summary>
    Visible,

    /// <summary>The text ends with three dots.</summary>
    Ellipsis,

    /// <summary>The text ends with the last character that fits.</summary>
    Truncate,
}

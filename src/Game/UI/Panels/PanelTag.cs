/*
 * Wraps a tag's text in a value that compares by exact, case-sensitive text and converts
 * implicitly from string.
 */
namespace Quorvell.UIPanels;

/// <summary>Marks panels that can be shown or hidden together.</summary>
public readonly struct PanelTag(string? _tag) : IEquatable<PanelTag>
{
    /// <summary>
    /// Blank text becomes null, so null, " " and default are equal, share the hash code 0 and print
    /// as "&lt;None&gt;". Equals can then compare the strings directly.
    /// </summary>
    readonly string? panelTag = string.IsNullOrWhiteSpace(_tag) ? null : _tag;

    public static PanelTag None => default;

    public static implicit operator PanelTag(string? _tag) => new(_tag);

    public static bool operator ==(PanelTag _a, PanelTag _b) => _a.Equals(_b);

    public static bool operator !=(PanelTag _a, PanelTag _b) => !_a.Equals(_b);

    public bool Equals(PanelTag _other) => panelTag == _other.panelTag;

    public override bool Equals(object? _other) => _other is PanelTag tag && Equals(tag);

    public override int GetHashCode() => panelTag?.GetHashCode() ?? 0;

    public override string ToString() => panelTag ?? "<None>";
}

namespace Quorvell.UIPanels;

/// <summary>The name of a panel. A missing or blank name means "no panel".</summary>
public readonly struct PanelID(string? _id) : IEquatable<PanelID>, IComparable<PanelID>
{
    readonly string? panelId = _id;

    public static PanelID None => default;

    internal bool IsNone => string.IsNullOrWhiteSpace(panelId);

    public static implicit operator PanelID(string? _id) => new(_id);

    public static bool operator ==(PanelID _a, PanelID _b) => _a.panelId == _b.panelId || (_a.IsNone && _b.IsNone);

    public static bool operator !=(PanelID _a, PanelID _b) => !(_a == _b);

    public override bool Equals(object? _other) => _other is PanelID id && this == id;

    /// <summary>
    /// Compares the exact names, so that equal ids have equal hash codes. Unlike <c>==</c>, this distinguishes a
    /// missing name from a blank one.
    /// </summary>
    public bool Equals(PanelID _other) => panelId == _other.panelId;

    public override int GetHashCode() => panelId?.GetHashCode() ?? 0;

    /// <summary>Sorts missing names to the end.</summary>
    public int CompareTo(PanelID _other) => (panelId, _other.panelId) switch
    {
        (null, null) => 0,
        (null, _) => 1,
        (_, null) => -1,
        var (name, other) => string.Compare(name, other, StringComparison.CurrentCulture),
    };

    public override string ToString() => IsNone ? "<None>" : panelId!;
}

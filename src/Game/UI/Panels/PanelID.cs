namespace Quorvell.UIPanels;

/// <summary>The id of a panel. A missing or blank id stands for no panel.</summary>
public readonly struct PanelID(string? _id) : IEquatable<PanelID>, IComparable<PanelID>
{
    readonly string? panelId = _id;

    public static PanelID None => default;

    internal bool IsNone => string.IsNullOrWhiteSpace(panelId);

    public static implicit operator PanelID(string? _id) => new(_id);

    public static bool operator ==(PanelID _a, PanelID _b) => _a.panelId == _b.panelId || (_a.IsNone && _b.IsNone);

    public static bool operator !=(PanelID _a, PanelID _b) => !(_a == _b);

    public override bool Equals(object? _other) => _other is PanelID id && this == id;

    /// <summary>Unlike <c>==</c>, this distinguishes missing from blank ids, as their hash codes differ.</summary>
    public bool Equals(PanelID _other) => panelId == _other.panelId;

    public override int GetHashCode() => panelId?.GetHashCode() ?? 0;

    public int CompareTo(PanelID _other) => (panelId, _other.panelId) switch
    {
        (null, null) => 0,
        (null, _) => 1,
        (_, null) => -1,
        var (id, otherId) => string.Compare(id, otherId, StringComparison.CurrentCulture),
    };

    public override string ToString() => IsNone ? "<None>" : panelId!;
}

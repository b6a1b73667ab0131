namespace Quorvell.UIPanels;

/// <summary>The ids of panels that are visible at the same time.</summary>
public sealed class PanelSet : HashSet<PanelID>
{
    public PanelSet() { }

    public PanelSet(IEnumerable<PanelID> _panelIds) : base(_panelIds) { }

    public PanelSet Clone() => new(this);
}

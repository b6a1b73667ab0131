/*
 * Holds distinct panel ids, where a null and a blank id count as two entries.
 */
namespace Quorvell.UIPanels;

public sealed class PanelSet : HashSet<PanelID>
{
    public PanelSet() { }

    public PanelSet(IEnumerable<PanelID> _panelIds) : base(_panelIds) { }

    public PanelSet Clone() => new(this);
}

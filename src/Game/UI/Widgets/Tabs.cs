/*
 * Builds a row of cloth tabs that share the width equally. A click sets SelectedIndex, upon which
 * OptionRow redraws every tab through UpdateOption; a mere state change, such as hovering, redraws
 * one tab. UpdateOption sets colour and place afresh from the current state, so it can be called
 * at any time for a tab in the list.
 */
using Korvu.Engine.Text;

namespace Korvu.Game.UI.Widgets;

public sealed class Tabs : OptionRow
{
    readonly List<(Button Button, ArtworkImage Cloth, Color NormalColor)> tabs = [];

    public Button this[int index] => tabs[index].Button;

    protected override int Count => tabs.Count;

    internal void Add(LocID nameId, string? icon, Color normalColor)
    {
        var index = tabs.Count;
        var cloth = Object.AddCloth(normalColor);
        var button = cloth.Object.Add<Button>();
        button.OnClick += () => SelectedIndex = index;
        if (icon is not null)
            cloth.Object.AddIcon(icon).Area.SetAnchorsAndMargins(default, new(0, 1), left: 20,
                bottom: 18, right: -64, top: 18);
        var label = cloth.Object.AddLabel(nameId, TextStyle.Caption with { Size = 40 });
        // The icon occupies 20 to 64 from the left edge, so a label next to it starts at 72.
        label.Area.Fill(left: icon is null ? 18 : 72, bottom: 8, right: 18, top: 4);
        // The selected tab is taller and has room for two lines, but its name should stay on one line like the others.
        label.TextMesh.WordWrap = false;
        (Object.Get<FontSizeGroup>() ?? Object.Add<FontSizeGroup>()).Add(label.TextMesh);
        button.StateChanged += _ => UpdateOption(index);
        tabs.Add((button, cloth, normalColor));
        // Must follow the insertion, as UpdateOption reads the list. All tabs are redrawn because
        // each becomes narrower.
        UpdateAll();
    }

    protected override void UpdateOption(int index)
    {
        var (button, cloth, normalColor) = tabs[index];
        var isSelected = button.IsSelected = index == SelectedIndex;
        var color = isSelected ? Palette.Amber : normalColor;
        if (!isSelected && button.State == SelectableState.Hovered)
            color = Color.Lerp(color, Color.White, 0.2f);
        // A disabled tab is stone-coloured even while it is selected.
        cloth.Artwork = new ClothSheet(button.IsInteractable ? color : Tone.Stone.Middle);
        // Of four tabs, the one with index 1 spans 0.25 to 0.5 of the width.
        var (leftAnchor, rightAnchor) = (index / (float)tabs.Count, (index + 1) / (float)tabs.Count);
        cloth.Area.SetAnchorsAndMargins(new(leftAnchor, 0), new(rightAnchor, 1),
            left: 6, bottom: isSelected ? -18 : 2, right: 6, top: 10);
    }
}

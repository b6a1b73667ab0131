using Korvu.Engine.Text;

namespace Korvu.Game.UI.Widgets;

/// <summary>Cloth tabs that hang from a rod. One of them is selected.</summary>
public sealed class Tabs : OptionRow
{
    readonly List<(Button Button, Painting Cloth, Color Color)> tabs = [];

    /// <summary>The button of a tab, to disable it or to give it a badge.</summary>
    public Button this[int index] => tabs[index].Button;

    protected override int Count => tabs.Count;

    internal void Add(LocID name, string? icon, Color color)
    {
        var index = tabs.Count;
        var cloth = Object.AddCloth(color);
        var button = cloth.Object.Add<Button>();
        button.OnClick += () => SelectedIndex = index;
        if (icon is not null)
            cloth.Object.AddIcon(icon).Area.FillPart(default, new(0, 1), 20, 18, -64, 18);
        var label = cloth.Object.AddLabel(name, TextStyle.Caption with { Size = 40 });
        label.Area.Fill(icon is null ? 18 : 72, 8, 18, 4);
        // The selected tab is taller. With word wrap, its text would use that room for a second line.
        label.TextMesh.WordWrap = false;
        (Object.Get<TextSizeGroup>() ?? Object.Add<TextSizeGroup>()).Add(label.TextMesh);
        button.StateChanged += _ => UpdateOption(index);
        tabs.Add((button, cloth, color));
        UpdateAll();
    }

    protected override void UpdateOption(int index)
    {
        var (button, cloth, normalColor) = tabs[index];
        var isSelected = button.IsSelected = index == SelectedIndex;
        var color = isSelected ? Palette.Amber : normalColor;
        if (!isSelected && button.State == SelectableState.Hovered)
            color = Color.Lerp(color, Color.White, 0.2f);
        cloth.Artwork = new ClothSheet(button.IsInteractable ? color : Tone.Stone.Middle);
        var (from, to) = (index / (float)tabs.Count, (index + 1) / (float)tabs.Count);
        cloth.Area.FillPart(new(from, 0), new(to, 1), 6, isSelected ? -18 : 2, 6, 10);
    }
}

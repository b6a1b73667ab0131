/*
 * Builds a row of destination buttons along the bottom of its area and shows which one is
 * selected. AddDestination creates the parts of a button, keeps them in a Destination and spreads
 * the whole row again. A click just raises OnButtonClicked; when the handler then sets
 * SelectedIndex, OptionRow calls UpdateOption for each button, and Destination.SetSelected changes
 * its look.
 */
using Korvu.Engine.Tweens;
using SkiaSharp;

namespace Korvu.Game.UI.Widgets;

public sealed class NavigationBar : OptionRow
{
    /// <summary>
    /// The distance is measured between centres, so neighbours have a gap of 20.
    /// </summary>
    const float ButtonDistance = 300, ButtonWidth = 280;

    readonly List<Destination> destinations = [];

    /// <summary>
    /// Passes the button's index. The handler must set <see cref="OptionRow.SelectedIndex"/> to select the button.
    /// </summary>
    public event Action<int>? OnButtonClicked;

    public Button this[int index] => destinations[index].Button;

    protected override int Count => destinations.Count;

    internal static void PaintBackground(SKCanvas canvas, SKRect area)
    {
        using (var background = Skia.RoundRect(area, 0))
            canvas.DrawWood(background, Palette.DarkLacquer.ToSkia(), outlineWidth: 6, shadowSize: 10);
        // A gold strip 6 high, starting 8 below the top edge of the wood.
        using var trim = Skia.RoundRect(SKRect.Create(area.Left, area.Top + 8, area.Width, 6), 0);
        canvas.FillWithGradient(trim, Skia.Hex("#FFD98A"), Skia.Hex("#E08A3A"));
    }

    internal void AddDestination(string icon, LocID name)
    {
        // The click handler below captures this index, so it relies on destinations keeping their
        // order and never being removed.
        var index = destinations.Count;
        var buttonArea = Object.AddArea("Place");
        var tile =
            buttonArea.Object.AddPainting(new WoodBoard(Palette.Orange)
            {
                CornerRadius = 30, Thickness = 0, ShadowSize = 10,
            }, "Tile");
        // The tile reaches beyond the button area, so it must not catch the pointer; the
        // transparent image below does that for the button.
        tile.IsRaycastTarget = false;
        tile.Area.Fill(bottom: -40, top: -28);
        var clickReceiver = buttonArea.Object.Add<Image>(image => image.Color = Color.Clear);
        var iconImage = buttonArea.Object.AddIcon(icon);
        var label = buttonArea.Object.AddLabel(name, TextStyle.Caption);
        var button = clickReceiver.Object.Add<Button>();
        button.OnClick += () => OnButtonClicked?.Invoke(index);
        var destination = new Destination(button, tile, iconImage, label);
        button.StateChanged += state => destination.OnStateChanged(state);
        destinations.Add(destination);
        // Each new button shifts the centre of the row, so all are placed again. Two buttons stand
        // at -150 and 150, three at -300, 0 and 300.
        for (var i = 0; i < destinations.Count; i++)
            destinations[i].Button.Area.Place(new(0.5f, 0),
                new((i - (destinations.Count - 1) / 2f) * ButtonDistance, 10),
                new(ButtonWidth, 98), pivot: new(0.5f, 0));
        destination.SetSelected(false);
    }

    protected override void UpdateOption(int index) => destinations[index].SetSelected(index == SelectedIndex);

    sealed record Destination(Button Button, ArtworkImage Tile, Image Icon, UILocLabelTextMesh Label)
    {
        public void SetSelected(bool isSelected)
        {
            Button.IsSelected = isSelected;
            Tile.Object.SetActive(isSelected);
            var iconSize = isSelected ? 72 : 58;
            // Anchored to the top edge of the button: the selected icon rises 26 above it, the
            // others hang 4 below it.
            Icon.Area.Place(new(0.5f, 1), new(0, isSelected ? 26 : -4), new(iconSize, iconSize),
                pivot: new(0.5f, 1));
            Icon.Color = isSelected ? Color.White : Color.Parse("#FFE6C4");
            // Hindi letters extend far down, so the label must not touch the bottom of the screen.
            Label.Area.SetAnchorsAndMargins(Vector2.Zero, new(1, 0), left: 6, bottom: 7, right: 6,
                top: isSelected ? -50 : -45);
            if (isSelected)
                Button.Object.ScaleTo(1, 0.25f).WithEase(Ease.OutBack);
        }

        /// <summary>
        /// Scales the icon and not the button, so hovering does not disturb the scale animation
        /// that SetSelected runs on the button.
        /// </summary>
        public void OnStateChanged(SelectableState state) => Icon.Object.ScaleTo(state switch
        {
            SelectableState.Hovered => 1.14f,
            SelectableState.Pressed => 0.92f,
            _ => 1,
        }, 0.16f).WithEase(Ease.OutBack);
    }
}

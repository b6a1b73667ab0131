/*
 * Fills a bar with two balances, a friends button with a request badge and a settings button,
 * lined up from the right edge to the left. AddWidgets sets the properties, so it has to run
 * before they are read; AddTopBar calls it while adding the component.
 */
namespace Korvu.Game.UI.Widgets;

public sealed class TopBar : Component
{
    public UILocLabelTextMesh Zozove { get; private set; } = null!;

    public UILocLabelTextMesh Essence { get; private set; } = null!;

    public Button Friends { get; private set; } = null!;

    public UILocLabelTextMesh FriendRequestCount { get; private set; } = null!;

    public Button Settings { get; private set; } = null!;

    internal void AddWidgets()
    {
        Zozove = Object.AddBalance(Skia.DrawCoin);
        Essence = Object.AddBalance(Skia.DrawEssence);
        Zozove.ParentArea.AddTooltip(LocIDs.ShopItem_Zozove_DescriptionBody);
        Essence.ParentArea.AddTooltip(LocIDs.Armory_CardCrafting_EssenceInfo);
        Friends = Object.AddIconButton("shaking-hands", Tone.Blue);
        FriendRequestCount = Friends.Object.AddTextInBadge("0");
        Settings = Object.AddIconButton("big-gear", Tone.Plum);
        var x = 0f;
        foreach (var widget in (ReadOnlySpan<Component>)[Settings, Friends, Essence, Zozove])
        {
            // A balance is known here by its label, but the board around the label is what has to
            // move.
            var isBalance = widget is UILocLabelTextMesh;
            var area = RectTransform.Of(isBalance ? widget.Object.Parent! : widget.Object);
            area.Place(new(1, 0.5f), new(x, 0), area.SizeDelta);
            // A balance's symbol sticks out 34 beyond the left edge of its 220 wide board, so a
            // balance needs a wider gap. After Essence, x moves by 282, which leaves 28 between
            // its symbol and the next board.
            x -= area.SizeDelta.X + (isBalance ? 62 : 22);
        }
    }
}

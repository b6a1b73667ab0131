/*
 * Fills columns of two small tiles from top to bottom and grows wider with each new column.
 * SpawnItemInSlot creates a tile, places it and listens for its expiry. When the last tile has
 * expired, the slot hides itself and raises OnSmallItemSlotEmpty.
 */
namespace Korvu.Game.Screens.Shop;

/// <summary>Small items in two rows: on a shelf and on the counter.</summary>
public sealed class UI_Shop_SmallItemSlot : Component
{
    internal const float ShelfDistanceFromTop = 216;

    internal const float UpperRowHeight = 308;

    public event Action<UI_Shop_SmallItemSlot>? OnSmallItemSlotEmpty;

    public List<UI_Shop_Item> items = [];

    public int ItemsInSlot => items.Count;

    public int NumExpiredItems => items.Count(static item => item.ItemExpired);

    internal static Template Template { get; } = new("SmallItems", static root =>
    {
        root.Layer = Layers.UI;
        RectTransform.Of(root).SizeDelta = new(0, UI_Shop_Item.LargeItemHeight);
        root.Add<UI_Shop_SmallItemSlot>();
        var board = new WoodBoard(Palette.Lacquer) { CornerRadius = 6, Thickness = 6, ShadowSize = 16 };
        var shelf = root.AddPainting(board, "Shelf");
        shelf.IsRaycastTarget = false;
        const float shelfHeight = 22;
        // Anchored to the top edge: the board starts 216 below it and ends at 238, so it is 22
        // high.
        shelf.Area.SetAnchorsAndMargins(
            new(0, 1), Vector2.One, left: 10, bottom: -ShelfDistanceFromTop - shelfHeight, right: 10,
            top: ShelfDistanceFromTop);
    });

    public UI_Shop_Item SpawnItemInSlot(Template prefab)
    {
        var item = prefab.Instantiate<UI_Shop_Item>(Object, active: false);
        // The tile is not in the list yet, so Count is its index: index 3 gives column 1, row 1.
        var (column, row) = Math.DivRem(items.Count, 2);
        item.rectTransform.PlaceTopLeft(column * item.GetItemWidth(), row * UpperRowHeight, item.GetItemWidth(),
            row == 0 ? UpperRowHeight : UI_Shop_Item.LargeItemHeight - UpperRowHeight);
        item.ArrangeSmallTile(isOnShelf: row == 0);
        item.OnItemExpire += ItemExpired;
        items.Add(item);
        // Runs after the tile was added, so that its column counts: 3 tiles need (3 + 1) / 2 = 2
        // columns.
        this.Area.SizeDelta = new(GetItemWidth(), UI_Shop_Item.LargeItemHeight);
        return item;
    }

    /// <summary>The width of all columns together.</summary>
    public float GetItemWidth() => items.Count == 0 ? 0 : items[0].GetItemWidth() * ((items.Count + 1) / 2);

    public void ItemExpired(UI_Shop_Item item)
    {
        // Expired tiles stay in the list, so the two counts are equal when none is left.
        if (NumExpiredItems < ItemsInSlot)
            return;
        Object.SetActive(false);
        OnSmallItemSlotEmpty?.Invoke(this);
    }
}

namespace Korvu.Game.Screens.Shop;

/// <summary>Small items in two rows: on a shelf and on the counter.</summary>
public sealed class UI_Shop_SmallItemSlot : Component
{
    /// <summary>The distance from the top of the slot to its shelf.</summary>
    internal const float ShelfTop = 216;

    internal const float UpperRowHeight = 308;

    public event Action<UI_Shop_SmallItemSlot>? OnSmallItemSlotEmpty;

    public List<UI_Shop_Item> items = [];

    RectTransform shelfArea = null!;

    public int ItemsInSlot => items.Count;

    public int NumExpiredItems => items.Count(static item => item.ItemExpired);

    internal static Template Template { get; } = new("SmallItems", static root =>
    {
        root.Layer = Layers.UI;
        RectTransform.Of(root).SizeDelta = new(0, UI_Shop_Item.Height);
        root.Add<UI_Shop_SmallItemSlot>(slot =>
        {
            var shelf =
                root.AddPainting(new WoodBoard(Palette.Lacquer)
                {
                    CornerRadius = 6, Thickness = 6, ShadowSize = 16,
                }, "Shelf");
            shelf.IsRaycastTarget = false;
            slot.shelfArea = shelf.Area;
            slot.shelfArea.FillPart(new(0, 1), Vector2.One, 10, -ShelfTop - 22, 10, ShelfTop);
        });
    });

    public UI_Shop_Item SpawnItemInSlot(Template prefab)
    {
        var item = prefab.Instantiate<UI_Shop_Item>(Object, active: false);
        var (column, row) = Math.DivRem(items.Count, 2);
        item.rectTransform.PlaceTopLeft(column * item.GetItemWidth(), row * UpperRowHeight, item.GetItemWidth(),
            row == 0 ? UpperRowHeight : UI_Shop_Item.Height - UpperRowHeight);
        item.ArrangeSmallTile(isOnShelf: row == 0);
        item.OnItemExpire += ItemExpired;
        items.Add(item);
        this.Area.SizeDelta = new(GetItemWidth(), UI_Shop_Item.Height);
        return item;
    }

    /// <summary>Returns the width of all columns together.</summary>
    public float GetItemWidth() => items.Count == 0 ? 0 : items[0].GetItemWidth() * ((items.Count + 1) / 2);

    /// <summary>Hides the slot when the last of its items has expired.</summary>
    public void ItemExpired(UI_Shop_Item item)
    {
        if (NumExpiredItems < ItemsInSlot)
            return;
        Object.SetActive(false);
        OnSmallItemSlotEmpty?.Invoke(this);
    }
}

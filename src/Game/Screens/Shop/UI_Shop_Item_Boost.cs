/*
 * Blocks the tile of a boost, and its button, while the player still has experience waiting to be
 * doubled.
 */
namespace Korvu.Game.Screens.Shop;

public sealed class UI_Shop_Item_Boost : UI_Shop_Item
{
    public SceneObject boostInUseBlocker = null!;
    internal UILocLabelTextMesh remainingBoostText = null!;

    public override void PopulateItem(ShopItemData item)
    {
        base.PopulateItem(item);
        // A purchase changes the balance while the tile is on screen, so the blocker is checked
        // again at once.
        item.OnItemPurchased += CheckBoostActive;
    }

    public override void ChecksWhenActive()
    {
        base.ChecksWhenActive();
        CheckBoostActive();
    }

    public void CheckBoostActive()
    {
        // A player without an entry for this currency counts as having 0.
        var experienceToBeDoubled =
            ServerService.User.Inventory.VirtualCurrency.GetValueOrDefault(VirtualCurrencies.XPBoost);
        var isInUse = experienceToBeDoubled > 0;
        boostInUseBlocker.SetActive(isInUse);
        remainingBoostText.Set(LocIDs.Shop_BoostWaits, [LocManager.FormatNumber(experienceToBeDoubled)]);
        itemButton.IsInteractable = !isInUse;
    }
}

/*
 * Lists a creature's powers in a scroll view whose rows are built once, one per attribute. Setup
 * hides all rows and then pairs them with the powers in order, so spare rows stay hidden and
 * powers beyond the last row aren't shown.
 */
namespace Korvu.Game.Screens.Creation;

public sealed class PF_PowersUnlocked : Component
{
    readonly List<PF_PowerUnlocked> rows = [];

    internal static PF_PowersUnlocked AddTo(SceneObject parent)
    {
        var scrollView = parent.AddScrollView();
        return scrollView.Object.Add<PF_PowersUnlocked>(page =>
        {
            // A Korvu has at most one power for each attribute.
            foreach (var _ in AttributeTraits.attributes)
                page.rows.Add(PF_PowerUnlocked.AddTo(scrollView.Content!.Object));
        });
    }

    /// <summary>
    /// The creature is expected to be in the inventory still, as it was when KorvUnlockData was
    /// constructed.
    /// </summary>
    public void Setup(KorvUnlockData unlockData) =>
        Setup(KorvuService.instance.GetFullKorvuItemFromInventory(unlockData.unlockedKorvuID)!, unlockData.powers);

    public void Setup(FullKorvuItem korvuItem, List<Korvu_PowerTrait> powers)
    {
        foreach (var row in rows)
            row.Object.SetActive(false);
        foreach (var (row, power) in rows.Zip(powers))
        {
            row.Setup(power, korvuItem);
            row.Object.SetActive(true);
        }
    }
}

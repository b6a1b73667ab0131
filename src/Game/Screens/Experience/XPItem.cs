namespace Korvu.UI;

/// <summary>A line that says where experience came from, and how much.</summary>
public sealed class XPItem : Component
{
    public UILocLabelBase fromText = null!, xpText = null!;

    public void SetupXPItem(LocID item, int xpAmount)
    {
        fromText.Set(item);
        xpText.SetSubstituteStrings([$"{xpAmount}"]);
    }
}

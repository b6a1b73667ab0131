namespace Korvu.UI;

/// <summary>A line with a source of experience and its amount.</summary>
public sealed class XPItem : Component
{
    public UILocLabelBase fromText = null!, xpText = null!;

    public void SetupXPItem(LocID item, int xpAmount)
    {
        fromText.Set(item);
        xpText.SetSubstituteStrings([$"{xpAmount}"]);
    }
}

namespace Korvu.UI;

/// <summary>Shows how much experience the player has gained from one source.</summary>
public sealed class XPItem : Component
{
    public UILocLabelBase fromText = null!, xpText = null!;

    public void SetupXPItem(LocID source, int xpAmount)
    {
        fromText.Set(source);
        xpText.SetSubstituteStrings([$"{xpAmount}"]);
    }
}

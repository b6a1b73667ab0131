namespace Korvu.Game.Screens.Creation;

/// <summary>Shows a trait and the power that it grants. Currently unused.</summary>
public sealed class KorvCreation_PowerUI : Component
{
    public UILocLabelTextMesh traitText = null!, powerText = null!;

    public Korvu_PowerTrait? powerTrait { get; private set; }

    public void SetupUI(string trait, string power, Korvu_PowerTrait powerTrait)
    {
        traitText.SetTextDirectly(trait);
        powerText.SetTextDirectly(power);
        this.powerTrait = powerTrait;
    }
}

/*
 * Writes two given strings into labels and remembers the power trait; both label fields start as
 * null and must be assigned before SetupUI runs.
 */
namespace Korvu.Game.Screens.Creation;

/// <summary>Currently unused.</summary>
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

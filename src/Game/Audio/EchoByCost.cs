namespace Korvu.Game.Audio;

/// <summary>
/// The more a played card costs, the more the sounds of its discipline echo. Their pitch varies slightly.
/// </summary>
sealed class EchoByCost : Component
{
    const int EchoEffectIndex = 0, PitchEffectIndex = 2;
    const float EchoPerCost = 0.04f, PitchVariation = 0.008f;

    public DisciplineAudio Discipline;
    public int Cost;

    protected override void OnEnable()
    {
        if (Au_EffectController.audioEffectController is not { } effects || !effects.IsAlive())
            return;
        effects.SendEffectChange(Discipline, EchoEffectIndex, Cost * EchoPerCost);
        effects.SendEffectChange(
            Discipline, PitchEffectIndex, 1 + effects.LFOAmount((int)Discipline) * PitchVariation);
    }
}

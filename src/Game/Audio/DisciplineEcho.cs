namespace Korvu.Game.Audio;

/// <summary>The more a played card costs, the more the sounds of its discipline echo.</summary>
sealed class DisciplineEcho : Component
{
    const int EchoIndex = 0, PitchIndex = 2;
    const float EchoPerCost = 0.04f, PitchVariation = 0.008f;

    public DisciplineAudio Discipline;
    public int Cost;

    protected override void OnEnable()
    {
        if (Au_EffectController.audioEffectController is not { } effects || !effects.IsAlive())
            return;
        effects.SendEffectChange(Discipline, EchoIndex, Cost * EchoPerCost);
        effects.SendEffectChange(Discipline, PitchIndex, 1 + effects.LFOAmount((int)Discipline) * PitchVariation);
    }
}

namespace Korvu.Game.Audio;

/// <summary>
/// Adds reverb when a card of a discipline is played. The more expensive the card, the stronger the reverb. The pitch
/// varies slightly.
/// </summary>
sealed class DisciplineEcho : Component
{
    const int Echo = 0, Pitch = 2;
    const float EchoPerCost = 0.04f, PitchVariation = 0.008f;

    public DisciplineAudio Discipline;
    public int Cost;

    protected override void OnEnable()
    {
        if (Au_EffectController.audioEffectController is not { } effects || !effects.IsAlive())
            return;
        effects.SendEffectChange(Discipline, Echo, Cost * EchoPerCost);
        effects.SendEffectChange(Discipline, Pitch, 1 + effects.LFOAmount((int)Discipline) * PitchVariation);
    }
}

namespace Korvu.Game.Audio;

/// <summary>
/// Adds a discipline's reverb when one of its cards is played. The more expensive the card, the stronger the effect,
/// with a random variation.
/// </summary>
sealed class DisciplineEcho : Component
{
    const int Echo = 0, Pitch = 2;
    const float EchoOfCost = 0.04f, Wobble = 0.008f;

    public DisciplineAudio Discipline;
    public int Weight;

    protected override void OnEnable()
    {
        if (Au_EffectController.audioEffectController is not { } hall || !hall.IsAlive())
            return;
        hall.SendEffectChange(Discipline, Echo, Weight * EchoOfCost);
        hall.SendEffectChange(Discipline, Pitch, 1 + hall.LFOAmount((int)Discipline) * Wobble);
    }
}

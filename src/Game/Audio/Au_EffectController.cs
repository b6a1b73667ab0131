using Korvu.Engine.Audio;

namespace Korvu.Game.Audio;

/// <summary>
/// Changes the sound effects of the disciplines, either at once or in slow waves. There is one instance for the whole
/// game.
/// </summary>
public sealed class Au_EffectController : Component
{
    public static Au_EffectController? audioEffectController;

    public List<LFO> lfo = [];

    /// <summary>How far a wave advances each time its value is read.</summary>
    public float thetaStep = MathF.PI / 32;
    public Mixer audioMixer = null!;

    protected override void Start()
    {
        if (audioEffectController.IsAlive() && audioEffectController != this)
        {
            Object.Destroy();
            return;
        }
        audioEffectController = this;
        Object.KeepAcrossScenes();
    }

    public float LFOAmount(int i)
    {
        var wave = lfo[i];
        wave.sineVal = wave.amplitude * wave.waveDirection * MathF.Sin(wave.theta * wave.waveFrequency);
        wave.theta += thetaStep;
        return wave.sineVal;
    }

    public void SendEffectChange(DisciplineAudio effectTarget, int effectIndex, float effectAmount) =>
        audioMixer.SetFloat($"{effectTarget}_{effectIndex}", effectAmount);

    public sealed class LFO
    {
        public float theta;
        public float amplitude = 4;
        public float waveFrequency = 2;
        public int waveDirection = 1;
        public float sineVal;
    }
}

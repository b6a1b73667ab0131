using Korvu.Engine.Audio;

namespace Korvu.Game.Audio;

/// <summary>Changes the echo, filter and pitch of a discipline's sounds.</summary>
public sealed class Au_EffectController : Component
{
    public static Au_EffectController? audioEffectController;

    public List<LFO> lfo = [];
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

    /// <summary>
    /// Returns the current value of the slow wave that varies the discipline's sounds, and advances the wave.
    /// </summary>
    public float LFOAmount(int disciplineIndex)
    {
        var wave = lfo[disciplineIndex];
        wave.sineVal = wave.amplitude * wave.waveDirection * MathF.Sin(wave.theta * wave.waveFrequency);
        wave.theta += thetaStep;
        return wave.sineVal;
    }

    /// <param name="effectIndex">0 for the echo, 1 for the filter and 2 for the pitch.</param>
    public void SendEffectChange(DisciplineAudio effectTarget, int effectIndex, float effectAmount) =>
        audioMixer.SetParameter($"{effectTarget}_{effectIndex}", effectAmount);

    /// <summary>A low-frequency oscillator: a slow wave that varies an effect.</summary>
    public sealed class LFO
    {
        public float theta;
        public float amplitude = 4;
        public float waveFrequency = 2;
        public int waveDirection = 1;
        public float sineVal;
    }
}

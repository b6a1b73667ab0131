namespace Korvu.Engine.Audio.Voices;

/// <summary>A resonator that amplifies one frequency, like air in a tube.</summary>
struct Resonance
{
    double inputGain, previousGain, earlierGain, previous, earlier;

    public void Tune(double hertz, double bandwidth)
    {
        var decay = Math.Exp(-Math.PI * bandwidth / Sound.SampleRate);
        (previousGain, earlierGain) =
            (2 * decay * Math.Cos(2 * Math.PI * hertz / Sound.SampleRate), -decay * decay);
        inputGain = 1 - previousGain - earlierGain;
    }

    public double Process(double input)
    {
        var output = inputGain * input + previousGain * previous + earlierGain * earlier;
        (earlier, previous) = (previous, output);
        return output;
    }
}

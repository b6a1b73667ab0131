namespace Korvu.Engine.Audio.Voices;

/// <summary>A filter that amplifies one frequency, like air in a tube.</summary>
struct Resonance
{
    double inputGain, lastOutputGain, secondLastOutputGain, lastOutput, secondLastOutput;

    public void Tune(double frequencyInHertz, double bandwidthInHertz)
    {
        var decay = Math.Exp(-Math.PI * bandwidthInHertz / Sound.SampleRate);
        (lastOutputGain, secondLastOutputGain) =
            (2 * decay * Math.Cos(2 * Math.PI * frequencyInHertz / Sound.SampleRate), -decay * decay);
        inputGain = 1 - lastOutputGain - secondLastOutputGain;
    }

    public double Process(double input)
    {
        var output = inputGain * input + lastOutputGain * lastOutput + secondLastOutputGain * secondLastOutput;
        (secondLastOutput, lastOutput) = (lastOutput, output);
        return output;
    }
}

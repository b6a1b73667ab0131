namespace Korvu.Authoring.Sounds.Cues;

/// <summary>The sound of a material when it is hit.</summary>
/// <param name="ToneRatios">The frequency of each tone, divided by that of the lowest tone.</param>
/// <param name="FadeTimeConstant">After this time in seconds, the lowest tone has about a third of its volume.</param>
/// <param name="Damping">
/// How much faster the higher tones fade: at 0 all tones fade equally fast, at 1 a tone of twice the frequency fades
/// twice as fast.
/// </param>
sealed record Material(double[] ToneRatios, double FadeTimeConstant, double Damping, double ContactNoiseCenterHertz)
{
    public static readonly Material Wood = new([1, 2.57, 4.95, 7.9], 0.05, 1.1, 3500);
    public static readonly Material Bamboo = new([1, 2.1, 3.9, 5.6, 8.3], 0.035, 0.7, 5000);
    public static readonly Material Drum = new([1, 1.59, 2.14, 2.3, 2.65, 2.92, 3.5], 0.16, 0.9, 1600);
    public static readonly Material WoodenFloor = new([1, 1.47, 2.09, 2.56, 3.4, 4.7], 0.09, 1.0, 900);
    public static readonly Material Ice = new([1, 2.32, 4.25, 6.63, 9.38], 0.11, 0.5, 11000);
    public static readonly Material Stone = new([1, 1.83, 2.71, 3.9, 5.2], 0.03, 0.8, 2600);
    public static readonly Material Metal = new([1, 1.506, 2.756, 3.76, 5.404, 7.1], 0.28, 0.45, 9000);
}

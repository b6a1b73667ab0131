namespace Korvu.Engine.Rendering;

/// <summary>
/// What stands on the screen at the moment when this is drawn, out of focus. There is one for all who show it, since
/// each takes it anew.
/// </summary>
sealed class BlurredScreen : Texture
{
    new const int Width = 640, Height = 360;

    // Halved again and again, then doubled: each step mixes neighbours.
    readonly RenderTexture half = Step(1), quarter = Step(2), eighth = Step(4);

    BlurredScreen()
        : base("Blurred Screen", Width, Height)
    {
    }

    public static BlurredScreen Instance { get; } = new();

    /// <summary>Its steps have the pixels.</summary>
    public override long Bytes => 0;

    internal override uint Use()
    {
        half.TakeScreen(World.Current.Screen);
        quarter.Resample(half);
        eighth.Resample(quarter);
        quarter.Resample(eighth);
        half.Resample(quarter);
        return half.Use();
    }

    static RenderTexture Step(int part) => new("Blur", Width / part, Height / part) { Mipmaps = false };
}

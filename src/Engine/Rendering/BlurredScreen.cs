namespace Korvu.Engine.Rendering;

/// <summary>What stands on the screen at the moment when this is drawn, out of focus.</summary>
sealed class BlurredScreen(Screen screen) : Texture("Blurred Screen", Width, Height)
{
    new const int Width = 640, Height = 360;

    // Halved again and again, then doubled: each step mixes neighbours.
    readonly RenderTexture half = Step(1), quarter = Step(2), eighth = Step(4);

    internal override uint Use()
    {
        half.TakeScreen(screen);
        quarter.Resample(half);
        eighth.Resample(quarter);
        quarter.Resample(eighth);
        half.Resample(quarter);
        return half.Use();
    }

    static RenderTexture Step(int part) => new("Blur", Width / part, Height / part) { Mipmaps = false };
}

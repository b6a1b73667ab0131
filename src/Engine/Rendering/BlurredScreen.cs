namespace Korvu.Engine.Rendering;

/// <summary>
/// A blurred copy of the current screen. A single instance is enough, because it is updated each time it is drawn.
/// </summary>
sealed class BlurredScreen : Texture
{
    new const int Width = 640, Height = 360;

    // The picture is scaled down several times and up again. Each step mixes neighbouring pixels.
    readonly RenderTexture half = CreateTexture(1), quarter = CreateTexture(2), eighth = CreateTexture(4);

    BlurredScreen() : base("Blurred Screen", Width, Height) { }

    public static BlurredScreen Instance { get; } = new();

    /// <summary>0, because the textures of the individual steps are already counted.</summary>
    public override long Bytes => 0;

    internal override uint Use()
    {
        half.CopyFromScreen(World.Current.Screen);
        quarter.Resample(half);
        eighth.Resample(quarter);
        quarter.Resample(eighth);
        half.Resample(quarter);
        return half.Use();
    }

    static RenderTexture CreateTexture(int divisor) =>
        new("Blur", Width / divisor, Height / divisor) { Mipmaps = false };
}

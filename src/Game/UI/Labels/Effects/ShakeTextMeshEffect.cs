using Korvu.Engine.Text;

namespace Korvu.Game.UI.Labels.Effects;

/// <summary>Lets each character shake and change its size on its own. Currently unused.</summary>
public sealed class ShakeTextMeshEffect : ColourTextMeshEffect
{
    /// <summary>Each character and each axis uses another part of the noise, so that they move independently.</summary>
    const float CharacterDistance = 100, AxisDistance = 2000;

    public float ShakeFrequency { get; init; }

    /// <summary>In canvas units.</summary>
    public float ShakeAmplitude { get; init; }

    public float BaseScale { get; init; } = 1;

    public float ScaleShakeFrequency { get; init; }

    public float ScaleShakeAmplitude { get; init; }

    public override void ApplyEffect(TextLayout _textInfo, int _startCharacterIndex, int _endCharacterIndex)
    {
        base.ApplyEffect(_textInfo, _startCharacterIndex, _endCharacterIndex);
        var now = (float)World.Current.Clock.Now;
        var noisePosition = _startCharacterIndex * CharacterDistance;
        foreach (ref readonly var character in GetCharacters(_textInfo, _startCharacterIndex, _endCharacterIndex))
        {
            if (character.IsVisible)
            {
                var (x, y) = (GetSignedNoise(now * ShakeFrequency, noisePosition),
                    GetSignedNoise(now * ShakeFrequency, noisePosition + AxisDistance));
                var offset = new Vector3(x, y, 0) * ShakeAmplitude;
                ScaleAndMove(_textInfo, character,
                    BaseScale + ScaleShakeAmplitude * GetSignedNoise(now * ScaleShakeFrequency, noisePosition), offset);
            }
            noisePosition += CharacterDistance;
        }

        static float GetSignedNoise(float x, float y) => 2 * Noise.GetValue(x, y) - 1;
    }
}

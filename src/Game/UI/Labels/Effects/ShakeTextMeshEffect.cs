/*
 * Tints the glyphs of a range through the base class, then moves and scales them by smooth noise
 * that is read along the clock time.
 */
using Korvu.Engine.Text;

namespace Korvu.Game.UI.Labels.Effects;

/// <summary>Currently unused.</summary>
public sealed class ShakeTextMeshEffect : ColourTextMeshEffect
{
    /// <summary>
    /// Neighbouring characters read rows that share no grid corners, so they do not move in step.
    /// </summary>
    const float NoiseStepPerCharacter = 100, NoiseStepPerAxis = 2000;

    public float ShakeFrequency { get; init; }

    public float ShakeAmplitude { get; init; }

    public float BaseScale { get; init; } = 1;

    public float ScaleShakeFrequency { get; init; }

    public float ScaleShakeAmplitude { get; init; }

    public override void ApplyEffect(TextLayout _textInfo, int _startCharacterIndex, int _endCharacterIndex)
    {
        base.ApplyEffect(_textInfo, _startCharacterIndex, _endCharacterIndex);
        var now = (float)World.Current.Clock.Now;
        var noisePosition = _startCharacterIndex * NoiseStepPerCharacter;
        foreach (ref readonly var character in GetCharacters(_textInfo, _startCharacterIndex, _endCharacterIndex))
        {
            if (character.HasGlyph)
            {
                // The second row makes y differ from x; with one row for both, glyphs would move
                // only along a diagonal.
                var (x, y) = (GetSignedNoise(now * ShakeFrequency, noisePosition),
                    GetSignedNoise(now * ShakeFrequency, noisePosition + NoiseStepPerAxis));
                var offset = new Vector3(x, y, 0) * ShakeAmplitude;
                ScaleAndMove(_textInfo, character,
                    BaseScale + ScaleShakeAmplitude * GetSignedNoise(now * ScaleShakeFrequency, noisePosition), offset);
            }
            // Advances for characters without a glyph too, which ties the row to the character
            // index: index 3 reads row 300.
            noisePosition += NoiseStepPerCharacter;
        }

        // Maps 0..1 to -1..1, so that glyphs move to both sides of their resting place; 0.25
        // becomes -0.5.
        static float GetSignedNoise(float x, float y) => 2 * Noise.GetValue(x, y) - 1;
    }
}

using Korvu.Engine.Text;

namespace Korvu.Game.UI.Labels.Effects;

/// <summary>Makes each character shake and swell on its own. Idle: no text of the game uses it.</summary>
public sealed class ShakeTextMeshEffect : ColourTextMeshEffect
{
    /// <summary>Distances in the noise that are large enough to make neighbours move independently.</summary>
    const float BetweenCharacters = 100, BetweenAxes = 2000;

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
        var row = _startCharacterIndex * BetweenCharacters;
        foreach (ref readonly var character in Range(_textInfo, _startCharacterIndex, _endCharacterIndex))
        {
            if (character.IsVisible)
            {
                var (x, y) = (Swing(now * ShakeFrequency, row), Swing(now * ShakeFrequency, row + BetweenAxes));
                var offset = new Vector3(x, y, 0) * ShakeAmplitude;
                Place(_textInfo, character,
                    BaseScale + ScaleShakeAmplitude * Swing(now * ScaleShakeFrequency, row), offset);
            }
            row += BetweenCharacters;
        }

        static float Swing(float x, float y) => 2 * Noise.At(x, y) - 1;
    }
}

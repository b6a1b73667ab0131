using Korvu.Engine.Audio;

namespace Korvu.Game.Audio;

/// <summary>The loaded sounds of a card, and how many copies of the card in the match use them.</summary>
public sealed class InGameAudioLoadingData(string key, AudioBank instantiatedController)
{
    public readonly string key = key;
    public readonly AudioBank instantiatedController = instantiatedController;
    public int linkedCards = 1;
}

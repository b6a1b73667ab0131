using Korvu.Engine.Audio;

namespace Korvu.Game.Audio;

/// <summary>The sounds of a card, and how many cards in the match use them.</summary>
public sealed class InGameAudioLoadingData(string key, AudioBank instantiatedController)
{
    public readonly string key = key;
    public readonly AudioBank instantiatedController = instantiatedController;
    public int linkedCards = 1;
}

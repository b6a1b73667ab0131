using Korvu.Engine.Audio;

namespace Korvu.Game.Audio;

/// <summary>The sounds of one kind of card, and how many cards in play use them.</summary>
public sealed class InGameAudioLoadingData(string key, AudioBank instantiatedController)
{
    public readonly string key = key;
    public readonly AudioBank instantiatedController = instantiatedController;
    public int linkedCards = 1;
}

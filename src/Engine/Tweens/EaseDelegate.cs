namespace Korvu.Engine.Tweens;

/// <summary>How far a change has come when this part of its time, from 0 to 1, is over.</summary>
public delegate float EaseDelegate(float _t);

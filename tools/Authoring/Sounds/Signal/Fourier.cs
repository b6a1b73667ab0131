using System.Numerics;

namespace Korvu.Authoring.Sounds.Signal;

static class Fourier
{
    /// <summary>Transforms the array in place. Its length must be a power of two.</summary>
    public static void Transform(Complex[] values)
    {
        var valueCount = values.Length;
        for (int index = 1, bitReversedIndex = 0; index < valueCount; index++)
        {
            var bit = valueCount >> 1;
            for (; (bitReversedIndex & bit) != 0; bit >>= 1)
                bitReversedIndex ^= bit;
            bitReversedIndex ^= bit;
            if (index < bitReversedIndex)
                (values[index], values[bitReversedIndex]) = (values[bitReversedIndex], values[index]);
        }
        for (var blockLength = 2; blockLength <= valueCount; blockLength <<= 1)
        {
            var halfLength = blockLength / 2;
            var rotations = new Complex[halfLength];
            for (var k = 0; k < halfLength; k++)
                rotations[k] = Complex.FromPolarCoordinates(1, -2 * Math.PI * k / blockLength);
            for (var blockStart = 0; blockStart < valueCount; blockStart += blockLength)
                for (var k = 0; k < halfLength; k++)
                {
                    var (firstIndex, secondIndex) = (blockStart + k, blockStart + k + halfLength);
                    Complex first = values[firstIndex], rotatedSecond = values[secondIndex] * rotations[k];
                    values[firstIndex] = first + rotatedSecond;
                    values[secondIndex] = first - rotatedSecond;
                }
        }
    }
}

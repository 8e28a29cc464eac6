namespace Vek.Network.TransmitProtocol;

/// <summary>
/// An array of dynamically typed values that a relay forwards without decoding. Written by <see cref="Sender"/> and read by
/// <see cref="Receiver"/>.
/// </summary>
public static class WhateverArray
{
    private const int MaxParamsAmount = short.MaxValue;

    public sealed class Sender(int maxSizeInBytes, bool isOptional = false)
        : ToByteArrayParam(new ArrayParam<UniversalParam>(MaxParamsAmount, isOptional), maxSizeInBytes)
    {
        public object[] Value
        {
            set
            {
                Cleanup();
                var array = (ArrayParam<UniversalParam>)Param;
                foreach (var element in value)
                {
                    var param = array.CreateItem();
                    param.Value = element;
                    array.Add(param);
                }
            }
        }
    }

    public sealed class Receiver(bool isOptional = false) : FromByteArrayParam(new ArrayParam<UniversalParam>(MaxParamsAmount, isOptional))
    {
        /// <summary>The values, or null if the array is empty.</summary>
        public object[]? Value
        {
            get
            {
                var array = (ArrayParam<UniversalParam>)Param;
                return array.Params.Count == 0 ? null : array.Params.ConvertAll(param => param.Value!).ToArray();
            }
        }
    }
}
